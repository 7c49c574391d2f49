/*
 * Sample inputs for the map, with and without a zoom.
 */
import { samplesOf } from '../../samples/sample';
import { MapView } from './map';

const markers = [
  { lat: 1.2839, lng: 103.8515, label: 'Harbour branch' },
  { lat: 1.2931, lng: 103.8558, label: 'Cash machine, Station Road' },
  { lat: 1.2864, lng: 103.8404, label: 'Cash machine, Old Market' },
];

/**
 * The second gives its degrees as texts, which `draw` turns into numbers before it centres the
 * map.
 */
export const maps = samplesOf(MapView, {
  'Fitted to its markers': { latitude: 1.288, longitude: 103.848, markers },
  'One place': { latitude: '1.2839', longitude: '103.8515', zoom: 16, markers: markers.slice(0, 1) },
});
