/** The partner's camera, which reads identity cards and looks into faces. Whoever stands before it says how it goes. */
import type { Capture } from '#bridge/families/hand-offs';
import { photograph } from './pictures';
import { element, showSheet } from './sheet';

const scenes = {
  card: { title: 'Hold your identity card into the frame', lines: ['Hong Kong identity card', 'LAU Ming'] },
  face: { title: 'Look into the camera', lines: ['Your face', 'You have blinked: it is really you'] },
};

/**
 * Button labels on the sheet double as keys here, so a new way to fail needs just one entry. A
 * choice that is missing from this table, such as Cancel, ends as 'cancelled'.
 */
const ends: Readonly<Record<string, Capture['status']>> = {
  'Hold up another card': 'invalidCard',
  'Wait too long': 'timeout',
};

export async function capture(request: object): Promise<Capture> {
  // A request without a flowType, or with any other value in it, gets the card scene.
  const isFace = 'flowType' in request && request.flowType === 'SELFIE';
  const { title, lines } = scenes[isFace ? 'face' : 'card'];
  const address = photograph(...lines);
  const view = element('img', { src: address, alt: 'What the camera sees' });
  // A face has no card to refuse, so a selfie keeps 'Wait too long' as its one extra button.
  const ways = Object.keys(ends).filter((way) => !isFace || ends[way] !== 'invalidCard');
  const choice = await showSheet(title, [view], ['Take the picture', ...ways, 'Cancel']);
  // The cut runs to the last comma: "data:image/png;base64,AAAA" leaves "AAAA".
  return choice === 'Take the picture'
    ? { status: 'captured', image: address.replace(/^.*,/, '') }
    : { status: ends[choice] ?? 'cancelled' };
}
