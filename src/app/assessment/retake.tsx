export { RetakeScreen as default } from '@/placement/retake/retake-screen';
