/** `src/business` is for what several areas need. */
import { sourcesIn, withImports } from './sources';

const isProduct = (file: string) => !/\.test\.ts$|\/testing\//.test(file);

/** Those of these files that belong elsewhere, a line each. */
export function misplacedInBusiness(files: readonly string[]): string[] {
  // Tests and testing helpers are neither judged nor counted as a need.
  const judged = files.filter((file) => file.startsWith('src/business/') && isProduct(file));
  // Spares reading all of src when nothing here is concerned.
  if (judged.length === 0) return [];
  const all = sourcesIn('src').filter(isProduct);
  // An area is the first folder below src/domains: `src/domains/cards/pay/domain.ts` counts for
  // `src/domains/cards/`.
  const areas = [...new Set(all.flatMap((file) => /^src\/domains\/[^/]+\//.exec(file) ?? []))].map(
    (folder) => ({ folder, needs: withImports(all.filter((file) => file.startsWith(folder))) }),
  );
  return judged.flatMap((file) => {
    // Two areas are enough to justify a file, so further ones don't matter.
    const [first, second] = areas.filter(({ needs }) => needs.has(file));
    if (second) return [];
    return first
      ? `${file}: only one area needs this, so it belongs in ${first.folder}shared`
      : `${file}: no area needs this`;
  });
}
