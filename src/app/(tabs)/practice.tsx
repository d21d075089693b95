export { PracticeScreen as default } from '@/tabs/practice/practice-screen';
