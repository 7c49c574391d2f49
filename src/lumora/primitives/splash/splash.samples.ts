/*
 * Describes one sample of the splash, with message and spinner together.
 */
import { samplesOf } from '../../samples/sample';
import { Splash } from './splash';

export const splashes = samplesOf(Splash, {
  Waiting: { textInput: "We're checking your application", showLoader: true },
});
