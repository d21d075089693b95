export { ResultScreen as default } from '@/placement/onboarding/result-screen';
