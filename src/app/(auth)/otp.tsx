export { OtpScreen as default } from '@/shell/auth/otp-screen';
