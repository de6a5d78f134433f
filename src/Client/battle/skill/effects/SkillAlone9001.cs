public class SkillAlone9004 : SkillAloneBase;
