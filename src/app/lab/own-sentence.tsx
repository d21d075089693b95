export { OwnSentenceScreen as default } from '@/lab/read-aloud/own-sentence/own-sentence-screen';
