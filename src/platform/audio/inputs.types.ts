/** As the device's audio layer tells it, with whatever it leaves out. */
export type NativeInput = { uid?: string; name?: string; kind?: string };
export type NativeInputs = { inputs?: NativeInput[]; current?: NativeInput | null };

/** The inputs as the platform's recorder knows them. */
export type RecorderInput = { uid: string; name: string; type: string };
type RecorderInputs = {
  current: RecorderInput | null;
  all: RecorderInput[];
  select: (uid: string) => void;
};

export type AudioInputs = {
  list?: () => Promise<NativeInputs>;
  /** Every later recording uses this input, or with null the one that the system chooses. */
  prefer?: (uid: string | null) => void;
  /** For devices that offer neither of the above; null when the recorder can't tell. */
  readInputs: () => Promise<RecorderInputs | null>;
};
