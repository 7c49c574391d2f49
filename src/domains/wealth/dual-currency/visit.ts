import { Injectable } from '@angular/core';
import { PageRoad } from '#lumora/providers/page-road';
import type { BellquayHolding, BellquayRelationship } from './records';

interface Visit {
  readonly relationships: readonly BellquayRelationship[];
  /** For whom he looks at deposits, and places one. Without it, for all. */
  readonly chosenId?: string;
  /** As he is about to choose it. */
  readonly picking?: { readonly id?: string; readonly isAll: boolean };
  /** The deposit at which he looks. */
  readonly holding?: BellquayHolding;
  /** He has begun on the first page, and not on one of the phone's own screens. */
  readonly isInApp?: boolean;
  /** The investors' home has led him here. */
  readonly isFromDashboard?: boolean;
}

/** For whom the customer looks at such deposits. */
@Injectable({ providedIn: 'root' })
export class BellquayVisit extends PageRoad<Visit> {
  constructor() {
    super(() => ({ relationships: [] }));
  }

  get chosen(): readonly BellquayRelationship[] {
    const { relationships, chosenId } = this.state;
    return relationships.filter(({ relationshipId }) => !chosenId || relationshipId === chosenId);
  }
}
