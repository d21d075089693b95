export { SkillsScreen as default } from '@/tabs/skills/skills-screen';
