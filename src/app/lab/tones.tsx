export { ToneDrillScreen as default } from '@/lab/tone-drill-screen';
