/*
 * Declares the three addresses of a conversion: choosing the amount, the result and the failure.
 * Each asks for a signed-on customer and then for its step on the road. The last two steps look at
 * the submission's reply or refusal, which sending from the first screen brings about.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, conversionRoad, steps } from './road';

/** The points of a card become money on it. */
export const convertToCash = defineDomain({
  name: 'convert-to-cash',
  routes: [
    {
      path: steps.chooseAmount,
      data: { link: 'CONVERTTOCASH' },
      canActivate: [signedOn, conversionRoad.step(), beginAnew],
      // Guards run before the screen is made, so beginAnew has already ended a spent conversion
      // when this one reads the state.
      loadComponent: () => import('./screens/choose-amount').then((screen) => screen.ConvertToCash),
    },
    {
      path: steps.result,
      canActivate: [signedOn, conversionRoad.step(({ redemption }) => redemption.reply)],
      loadComponent: () => import('./screens/result').then((screen) => screen.ConversionResult),
    },
    {
      path: steps.failure,
      canActivate: [signedOn, conversionRoad.step(({ redemption }) => redemption.refusal)],
      loadComponent: () => import('./screens/failure').then((screen) => screen.ConversionFailure),
    },
  ],
});
