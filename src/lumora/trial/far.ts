import { block, page } from '../builders';

/** In a file of its own, so that its download can fail. */
export const far = page({
  title: 'Branches',
  blocks: [block('v2-label-icon-group', { set: { title: 'Harbour Street' } })],
});
