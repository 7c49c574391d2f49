import { KT } from '#legacy/record/record';
import { registerHelper } from '#legacy/toolkit/templates';
import { textsOf } from '#legacy/toolkit/texts';
import english from './texts.json';

const texts = textsOf('step-up', english);

/** A text of these pages by its path. Markets have a record of their own for them, which goes by the first two parts. */
export function mfaText(path: keyof typeof english): string {
  const [group, key = ''] = path.split('.') as ['phrases' | 'copy', string];
  return KT.getMfaContentsForT58()?.[group]?.[key] || texts[path];
}

registerHelper('mfaText', mfaText);
