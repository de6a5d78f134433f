public class SkillAlone1000809 : SkillAlone1000209;
public class SkillAlone1000910 : SkillAloneBase;
public class SkillAlone1000913 : SkillAloneBase;
public class SkillAlone1000607 : SkillAloneBase;
