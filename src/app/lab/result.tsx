export { LabResultScreen as default } from '@/lab/read-aloud/result-screen';
