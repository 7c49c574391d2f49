/*
 * Sample stories for the widget, each with a different set of parts filled in.
 */
import { photo, samplesOf } from '../../../samples/sample';
import { StoriesV2 } from './stories-v2';

/**
 * The second story has neither picture nor buttons, and the third has no description, so the
 * optional parts are seen missing too.
 */
export const stories = samplesOf(StoriesV2, {
  Stories: {
    storyItems: [
      {
        imgSrc: photo,
        titleStory: 'Your year in miles',
        descStory: 'You earned 12,040 of them: enough for a weekend in the mountains.',
        storyButtons: [
          { title: 'Use my miles', trackAction: 'Redeem' },
          { title: 'Share', trackAction: 'Share' },
        ],
      },
      { titleStory: 'Mostly on the move', descStory: 'Two in three came from trains and hotels.' },
      { imgSrc: photo, titleStory: 'Where to next?', storyButtons: [{ title: 'See offers' }] },
    ],
  },
});
