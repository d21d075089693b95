export { ProgressScreen as default } from '@/tabs/progress/progress-screen';
