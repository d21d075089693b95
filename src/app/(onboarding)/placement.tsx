export { PlacementScreen as default } from '@/placement/onboarding/part-screens';
