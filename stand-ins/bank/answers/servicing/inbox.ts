import type { Answers } from '#stand-ins/bank/answer';

/** The messages themselves are in the phone: the bank only says where they show. */
export const inbox: Answers = {
  ways: [
    {
      group: 'Services',
      label: 'Notification centre',
      key: 'Notifications',
      isLegacy: true,
      shows: 'Notification Centre',
    },
  ],
  forms: { 'notifications/ktro_common_noForm': { '': () => ({}) } },
  pages: { notifications: { action: 'QVJ/notifications/flow.action' } },
};
