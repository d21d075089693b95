export { ReviewTabScreen as default } from '@/tabs/review/review-tab-screen';
