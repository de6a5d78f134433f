/// <summary>Lies unseen over everything and keeps touches away.</summary>
[Window(Layer.eFrontMask, Anywhere = true, Mediator = NameConst.MaskModuleMediator)]
public sealed class MaskModuleMediator() : WindowMediator("MaskUIPanel");
