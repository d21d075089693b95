export { WeeklyGoalScreen as default } from '@/account/weekly-goal/weekly-goal-screen';
