export { RetakeResultScreen as default } from '@/placement/retake/retake-result-screen';
