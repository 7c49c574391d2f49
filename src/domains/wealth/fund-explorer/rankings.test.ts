import { expect, it } from 'vitest';
import { startFor } from './rankings';

const retail = { isKrqFlow: false, servesRetailGba: false, hasExplorer: true };

it.each([
  [{ ...retail }, 'LvqEMF2'],
  [{ ...retail, gba: 'GBA_ONLY' }, 'LumoraFundExplorer'],
  [{ ...retail, gba: 'GBA_ONLY', isKrqFlow: true }, 'LvqEMF2'],
  [{ ...retail, gba: 'RETAIL_GBA', servesRetailGba: true }, 'LvqEMF2'],
  [{ ...retail, gba: 'RETAIL_GBA', hasExplorer: false }, 'R47FundExplorer'],
])('lets %j begin at %s', (investor, place) => expect(startFor(investor)).toBe(place));
