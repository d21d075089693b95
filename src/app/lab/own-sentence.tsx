export { OwnSentenceScreen as default } from '@/lab/own-sentence-screen';
