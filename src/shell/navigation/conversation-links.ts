/** Which conversation an address asks for. */
export type ConversationPlace = { scenarioId: string; mode?: 'scenario' | 'free'; custom?: boolean; floor?: number };

type Params = Readonly<Record<string, unknown>>;
/**
 * A parameter that a link gives twice isn't a string, so it counts as empty, just like one that is
 * missing.
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/**
 * Writes only what differs from the reader's defaults: mode 'scenario' and a false `custom` add
 * nothing to the address.
 */
export const conversationHref = ({ scenarioId, mode, custom, floor }: ConversationPlace) => ({
  pathname: '/conversation/[scenarioId]' as const,
  params: {
    scenarioId,
    ...(mode === 'free' && { mode }),
    ...(custom && { custom: '1' }),
    ...(floor !== undefined && { floor: String(floor) }),
  },
});

/**
 * Takes just the spellings that `conversationHref` writes for mode and custom, and one digit from
 * 1 to 9 for the floor. '3' gives 3, while '03' and '10' fail the pattern and give undefined.
 */
export const readConversationPlace = ({ scenarioId, mode, custom, floor }: Params): ConversationPlace => ({
  scenarioId: textOf(scenarioId),
  mode: mode === 'free' ? 'free' : 'scenario',
  custom: custom === '1',
  floor: /^[1-9]$/.test(textOf(floor)) ? Number(floor) : undefined,
});

/** An id that the address lacks is empty. */
export type SummaryPlace = { sessionId: string; scenarioId: string };

export const summaryHref = ({ sessionId, scenarioId }: SummaryPlace) => ({
  pathname: '/conversation/summary' as const,
  params: { sessionId, scenarioId },
});

export const readSummaryPlace = ({ sessionId, scenarioId }: Params): SummaryPlace => ({
  sessionId: textOf(sessionId),
  scenarioId: textOf(scenarioId),
});
