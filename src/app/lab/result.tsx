export { LabResultScreen as default } from '@/lab/result-screen';
