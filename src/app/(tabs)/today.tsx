export { TodayScreen as default } from '@/tabs/today/today-screen';
