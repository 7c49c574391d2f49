import { addTags } from '#core/analytics/app-constants';

const page = (name: string) => ({ pageName: `MobileApp|R47|Cards|Manage Card|${name}` });

const pages = addTags({
  cardActivation100: page('Card Activation'),
  lockCard100: page('Lock Card'),
  unlockCard100: page('Unlock Card'),
  createPin200_CardActivation: page('Setup ATM Pin'),
});

export const tags = {
  activate: { page: pages.cardActivation100, service: 'Card Activation' },
  lock: { page: pages.lockCard100, service: 'Lock Card' },
  unlock: { page: pages.unlockCard100, service: 'Unlock Card' },
  createPin: { page: pages.createPin200_CardActivation, service: 'Setup ATM Pin' },
};
