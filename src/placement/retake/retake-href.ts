export const RETAKE_HREF = '/assessment/retake';
