const part = encodeURIComponent;

/** Addresses of the learning path and of the tabs that go with it. Ids go in as one part each, whatever they hold. */
export const PATH_ROUTES = {
  home: '/path',
  review: '/review',
  progress: '/progress',
  today: '/path/today',
  goal: '/path/goal',
  library: '/library',
  explore: '/path/explore',
  goalFor: (exam: string) => `/path/goal?exam=${part(exam)}` as const,
  /** In place of that exam's hub, which has to have a goal: the form ends there. */
  goalForHub: (exam: string) => `/path/goal?exam=${part(exam)}&hub=1` as const,
  unit: (unit: string) => `/path/unit/${part(unit)}` as const,
  block: (unit: string, block: string) => `/path/block/${part(unit)}/${part(block)}` as const,
  result: (unit: string) => `/path/result/${part(unit)}` as const,
  practice: (skill?: string | null) =>
    skill ? (`/path/practice?skill=${part(skill)}` as const) : ('/path/practice' as const),
  libraryItem: (item: string) => `/library/${part(item)}` as const,
  stage: (stage: string) => `/path/stage/${part(stage)}` as const,
  stagePass: (stage: string) => `/path/stage-pass/${part(stage)}` as const,
  check: (kind: 'topic' | 'stage' | 'periodic', ref?: string | null) =>
    ref ? (`/path/check?kind=${kind}&ref=${part(ref)}` as const) : (`/path/check?kind=${kind}` as const),
  checkRun: (check: string) => `/path/check/${part(check)}` as const,
  checkResult: (check: string) => `/path/check/${part(check)}/result` as const,
  grammarPoint: (point: string, name: string) => `/path/grammar/${part(point)}?name=${part(name)}` as const,
} as const;
