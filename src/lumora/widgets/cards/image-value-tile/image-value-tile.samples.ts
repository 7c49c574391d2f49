/*
 * Two tiles for samplesOf: one open, with a link text, and one locked, whose value tells what is
 * missing.
 */
import { photo, samplesOf } from '../../../samples/sample';
import { ImageValueTile } from './image-value-tile';

export const tiles = samplesOf(ImageValueTile, {
  Open: { imageSrc: photo, title: 'A day on the slopes', value: '18,000 points', link: 'Redeem' },
  Locked: { imageSrc: photo, title: 'A weekend for two', value: '11,750 points to go', isLocked: true },
});
