/*
 * Two states of the profile row for the samples: one with a name, an enabled photo and an open
 * bubble, one still waiting for name and photo.
 */
import { samplesOf, waitingFor } from '../../../samples/sample';
import { Profile001V2 } from './profile-001-v2';

export const samples = samplesOf(Profile001V2, {
  'With a bubble': {
    profileName: 'MIRELA OKONDO',
    shimmerProps: { profilePhoto: { enabled: true, shimmerState: 'normal' } },
    profileUIUXAria: { profileIcon: { ariaLabel: 'Your profile' } },
    alertMsg: 'Please check that your address is still right.',
    showAlertBox: true,
  },
  Loading: { shimmerProps: waitingFor('profileName', 'profilePhoto') },
});
