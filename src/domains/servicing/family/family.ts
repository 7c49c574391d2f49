import { inject, Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { ManagedCard } from '#domains/cards/manage-cards/public';

interface ChildFunction {
  readonly icon: string;
  /** Of the feature that it leads to. */
  readonly link?: string;
  /** For a card in this state. */
  readonly state?: ManagedCard['state'];
}

/** What a parent finds at a child, in this order. */
const functions = {
  eStatement: { icon: 'c-statement', link: 'LUMORA_ESTATEMENT' },
  parentalControl: { icon: 'c-people' },
  lockSetup: { icon: 'c-lock', link: 'LUMORA_CARDLOCK', state: 'ACTIVE' },
  unlockSetup: { icon: 'c-unlock', link: 'LUMORA_CARDLOCK', state: 'LOCK' },
  dailyLimits: { icon: 'c-chart', link: 'LUMORA_DAILYLIMITS', state: 'ACTIVE' },
  functions: { icon: 'c-settings', link: 'LUMORA_CARDFUNCTIONS', state: 'ACTIVE' },
  overseas: { icon: 'c-globe', link: 'LUMORA_OVERSEASUSE', state: 'ACTIVE' },
} as const satisfies Readonly<Record<string, ChildFunction>>;

export type FunctionId = keyof typeof functions;

export const functionOf = (id: FunctionId): ChildFunction => functions[id];

/**
 * `links`: what the market and the app have for cards. Only who settles a card unlocks it. The bank needn't say what
 * state a child's card is in.
 */
export const functionsFor = (
  card: ManagedCard | undefined,
  links: ReadonlySet<string>,
): readonly FunctionId[] =>
  (Object.keys(functions) as FunctionId[]).filter((id) => {
    const { link, state } = functionOf(id);
    if (id === 'eStatement') return true;
    if (id === 'unlockSetup' && card?.settledBy) return false;
    if (!link) return true;
    return card !== undefined && [state, 'UNKNOWN'].includes(card.state) && links.has(link);
  });

/** What ends a parent's say in his child's account. */
@Injectable({ providedIn: 'root' })
export class Family extends ApiBase {
  private readonly steps = inject(Steps);

  /** The customer is 18, and takes over the account. */
  upgrade(whereToLook: string): Plan {
    return this.steps
      .given()
      .stepUp('parentalControlUpgrade')
      .request(() => this.call('myFamily/upgrade'), {
        whereToLook: { text: whereToLook },
      });
  }
}
