/*
 * Gives the responsive widget a fund holding and a loading state. The holding shows both looks of
 * a tag: 'USD' names none and falls back to 'tag', the other brings 'tag-info'.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { LabelIconGroupResponsiveV2 } from './label-icon-group-responsive-v2';

export const columns = samplesOf(LabelIconGroupResponsiveV2, {
  Holding: {
    title: 'Northwind Income Fund',
    tagArray: [{ tag: 'USD' }, { tag: 'Monthly plan', tagVariation: 'tag-info' }],
    value: 'USD 18,240.10',
    valueVariation: 'secondary',
    desc: 'Market value',
    subValue: '+ USD 1,240.10 (7.3%)',
    subValueVariation: 'positive',
    subline: 'Since you bought it',
  },
  Loading: { shimmerProps: waitingFor('title', 'tagArray', 'value', 'desc'), shimmerCount: 1 },
});
