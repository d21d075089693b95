export { HistoryScreen as default } from '@/placement/history/history-screen';
