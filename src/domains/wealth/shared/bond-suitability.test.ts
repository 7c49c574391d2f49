/*
 * Each case changes one thing about a bond and a customer who otherwise suit each other, so the
 * obstacle expected comes from that change alone.
 */
import { expect, it } from 'vitest';
import { type Obstacle, obstacleTo } from './bond-suitability';

const bond = { riskRating: '4' };
const fit = { riskRating: '4', needsProfile: false, knowsBonds: true, hasTime: true };

// Where both ratings are missing they become NaN, and no comparison with NaN holds, so risk is no
// obstacle. Of the two investors, the first fails as 4 > 1, but the second passes.
it.each<[Obstacle | undefined, string, Parameters<typeof obstacleTo>]>([
  [undefined, 'as risky as he likes it', [bond, [fit]]],
  ['risk', 'riskier', [{ riskRating: '5' }, [fit]]],
  [undefined, 'whose risk the bank judges', [{}, [{ ...fit, riskRating: undefined }]]],
  ['profile', 'for who has no profile', [bond, [{ ...fit, needsProfile: true }]]],
  ['knowledge', 'for who knows nothing of bonds', [bond, [{ ...fit, knowsBonds: false }]]],
  ['horizon', 'that is due after he needs his money', [bond, [{ ...fit, hasTime: false }]]],
  ['openHorizon', 'for who hasn’t said when he needs his money', [bond, [{ ...fit, hasTime: undefined }]]],
  [undefined, 'that suits him with others', [bond, [{ ...fit, riskRating: '1' }, fit]]],
  ['BLACKOUT', 'that nobody can buy', [{ ...bond, buyStop: 'BLACKOUT' }, [fit]]],
])('finds %s in the way to a bond %s', (obstacle, _, given) => {
  expect(obstacleTo(...given)).toBe(obstacle);
});
