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
  unit: (unit: string) => `/path/unit/${part(unit)}`,
  block: (unit: string, block: string) => `/path/block/${part(unit)}/${part(block)}`,
  result: (unit: string) => `/path/result/${part(unit)}`,
  practice: (skill?: string | null) => (skill ? `/path/practice?skill=${part(skill)}` : '/path/practice'),
  libraryItem: (item: string) => `/library/${part(item)}`,
  stage: (stage: string) => `/path/stage/${part(stage)}`,
  stagePass: (stage: string) => `/path/stage-pass/${part(stage)}`,
  check: (kind: 'topic' | 'stage' | 'periodic', ref?: string | null) =>
    ref ? `/path/check?kind=${kind}&ref=${part(ref)}` : `/path/check?kind=${kind}`,
  checkRun: (check: string) => `/path/check/${part(check)}`,
  checkResult: (check: string) => `/path/check/${part(check)}/result`,
  grammarPoint: (point: string) => `/path/grammar/${part(point)}`,
} as const;
