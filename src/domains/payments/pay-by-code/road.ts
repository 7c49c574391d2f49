import { Road } from '#core/session/road';
import type { PayableCard } from '../pay-to-card/public';

export const steps = {
  chooseCard: 'pnt/codegenerator_100',
  showCode: 'pnt/codegenerator_700',
} as const;

/** From the choice of a card to its codes. */
export const codeRoad = new Road((): { card?: PayableCard } => ({}), steps.chooseCard);
