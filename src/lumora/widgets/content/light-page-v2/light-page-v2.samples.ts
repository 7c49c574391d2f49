/*
 * A sample page of terms with headings, a paragraph and a list in turn, which the widget's spacing
 * rules act on.
 */
import { samplesOf } from '../../../samples/sample';
import { LightPageV2 } from './light-page-v2';

export const samples = samplesOf(LightPageV2, {
  Terms: {
    content:
      '<h2>Your deposit</h2><p>The rate is <b>fixed</b> for the whole term.</p><h3>Taking money out early</h3><ul><li>Tell us one working day before.</li><li>No interest is paid for the last month.</li></ul>',
  },
});
