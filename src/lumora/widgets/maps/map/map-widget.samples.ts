/*
 * A sample with one marker and neither `lat` nor `lng`, so the marker sets the middle.
 */
import { samplesOf } from '../../../samples/sample';
import { MapWidget } from './map';

export const maps = samplesOf(MapWidget, {
  Branch: {
    zoom: 16,
    markers: [{ lat: 1.2839, lng: 103.8515, label: 'Harbour branch' }],
    a11yAria: { role: 'group', ariaLabel: 'Where the branch is' },
  },
});
