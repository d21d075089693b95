export { GoalScreen as default } from '@/shell/onboarding/goal-screen';
