export { ErrorBoundary, RootLayout as default } from '@/shell/frame/root-layout';
