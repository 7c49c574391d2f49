import { KT } from '#legacy/record/record';
import { registerHelper } from '#legacy/toolkit/templates';

type Path = `${'phrases' | 'copy'}.${string}`;

/** A text of these pages by its path: the market's own, or else the English one. */
export function mfaText(path: Path, english: string): string {
  const [group, key = ''] = path.split('.') as ['phrases' | 'copy', string];
  return KT.getMfaContentsForT58()?.[group]?.[key] || english;
}

registerHelper('mfaText', mfaText);
