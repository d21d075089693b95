/** The language of a locale tag: "pt_BR" and "pt-BR" give "pt". */
export function baseLanguage(tag: string | null | undefined): string {
  return (tag ?? '').split(/[-_]/, 1)[0]?.toLowerCase() ?? '';
}
