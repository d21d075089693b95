export { TodaySessionScreen as default } from '@/path/today/today-session-screen';
