export { ProgressScreen as default } from '@/vocab/progress/progress-screen';
