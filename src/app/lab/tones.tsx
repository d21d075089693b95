export { ToneDrillScreen as default } from '@/lab/drills/tones/tone-drill-screen';
