export { ListenPickScreen as default } from '@/placement/onboarding/part-screens';
