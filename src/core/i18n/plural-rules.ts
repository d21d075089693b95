/**
 * The phone's engine may come without plural rules, and the message catalogue asks for them by the standard name.
 * English has one form for 1 and another for the rest; Vietnamese has one form.
 */
class PluralRules {
  private readonly isEnglish: boolean;

  constructor(locale: string) {
    this.isEnglish = locale.startsWith('en');
  }

  select(count: number): 'one' | 'other' {
    return this.isEnglish && count === 1 ? 'one' : 'other';
  }

  resolvedOptions() {
    return { pluralCategories: this.isEnglish ? ['one', 'other'] : ['other'] };
  }
}

export function installPluralRules(scope: { Intl?: { PluralRules?: unknown } } = globalThis) {
  if (scope.Intl === undefined) scope.Intl = {};
  if (scope.Intl.PluralRules === undefined) scope.Intl.PluralRules = PluralRules;
}
