public partial class EntityBase : Component;
