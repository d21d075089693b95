export { TierUpScreen as default } from '@/vocab/progress/tier-up/tier-up-screen';
