/*
 * Shows the signature widget in its two states: an open pad, and a picture that takes the pad's
 * place once signature is set.
 */
import { samplesOf } from '../../../samples/sample';
import { SignatureV2 } from './signature-v2';

const stroke = 'M20 60 C40 10 60 10 55 60 S90 80 100 40 S130 70 180 45';
/**
 * As an image of its own the drawing needs the xmlns, and its markup is percent-encoded below to
 * fit into a data address.
 */
const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 90"><path d="${stroke}" fill="none" stroke="black" stroke-width="2"/></svg>`;

export const signatures = samplesOf(SignatureV2, {
  Open: { title: 'Your signature' },
  Signed: { title: 'Your signature', signature: `data:image/svg+xml,${encodeURIComponent(picture)}` },
});
