/** The camera for cheques. */
import { photograph } from './pictures';
import { element, showSheet } from './sheet';

const cheque = {
  front: ['Pay the customer of Quenlo', 'No. 000482', 'Signed: Kim Harper'],
  back: ['For deposit only', 'Signed by the payee'],
};

type Side = keyof typeof cheque;

export type Texts = Readonly<Partial<Record<'frontTitle' | 'backTitle' | 'hint' | 'cancel', string>>>;

/** The customer takes the picture, or thinks better of it. */
export async function openCamera(side: Side, texts: Texts) {
  // The computed key picks the title for the side: 'front' reads frontTitle. The defaults step in
  // for a text that is undefined, while an empty one stays as given.
  const { hint = '', cancel = 'Cancel', [`${side}Title` as const]: title = 'Camera' } = texts;
  const image = photograph(...cheque[side]);
  const view = [
    element('p', { textContent: hint }),
    element('img', { src: image, alt: 'What the camera sees' }),
  ];
  const isTaken = (await showSheet(title, view, ['Take the picture', cancel])) === 'Take the picture';
  // The image is the second entry, and there is one only if the picture was taken. Callers can
  // therefore read a missing second entry as a cancellation, as photographCheque does.
  return isTaken ? ([{ action: side }, { image }] as const) : ([{ action: 'Cancelled' }] as const);
}

const titles = { frontTitle: 'Front of the cheque', backTitle: 'Back of the cheque' };

/** Both sides, or nothing. */
export async function photographCheque() {
  const [, front] = await openCamera('front', titles);
  // Whoever cancels the front is not asked for the back.
  const [, back] = front ? await openCamera('back', titles) : [];
  return front && back ? { frontImage: front.image, rearImage: back.image } : null;
}
