let aheadMs = 0;

/** Takes the time from an answer's Date header. Browsers show that header only where the gateway exposes it. */
export function noteGatewayDate(date: string | null) {
  const sentAt = Date.parse(date ?? '');
  if (!Number.isNaN(sentAt)) aheadMs = sentAt - Date.now();
}

/** The gateway's time in milliseconds, which counts for deadlines. A phone's own clock can be hours off. */
export const gatewayNow = () => Date.now() + aheadMs;
