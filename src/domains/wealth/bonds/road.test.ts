/*
 * Checks which obstacle `obstacleOf` finds in a relationship, and that `reasonOf` passes on a
 * sentence but not a code.
 */
import { expect, it } from 'vitest';
import type { BondRelationship } from '../shared/bond-records';
import { obstacleOf, reasonOf } from './road';

const notice = "These accounts can't hold bonds.";

// Each row changes a relationship that has nothing in its way. The second fixes an order: the
// expired profile wins although `needsProfile` is set too.
it.each<[Partial<BondRelationship>, ReturnType<typeof obstacleOf>, string | undefined]>([
  [{}, undefined, undefined],
  [{ needsProfile: true, errorMessage: 'RISK_PROFILE_EXPIRED' }, 'expired', undefined],
  [{ needsProfile: true, errorMessage: 'NO_RISK_PROFILE' }, 'profile', undefined],
  [{ knowsBonds: false }, 'knowledge', undefined],
  [{ errorMessage: notice as BondRelationship['errorMessage'] }, 'notAllowed', notice],
])('finds what keeps a relationship that is %j from investing', (relationship, obstacle, reason) => {
  const one = { needsProfile: false, knowsBonds: true, ...relationship };
  expect([obstacleOf(one), reasonOf(one)]).toEqual([obstacle, reason]);
});
