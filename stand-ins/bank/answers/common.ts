import type { Answers } from '../answer';
import { publicPage } from '../http';
import { exchangeKeys } from '../secrets';
import { isSignedOn } from '../sessions';

/** Every call keeps the sign-on alive; this one does nothing else. */
const keepAlive = () => ({});

/** What every page may need. */
export const common: Answers = {
  visitors: {
    services: {
      'maintenance/maintenancePopup': () => ({ maintenance: false, scheduledMaintenance: false }),
    },
    forms: {
      'presignon/init': {
        '': ({ session, fields, market }) => ({
          // Later exchanges leave the mode as it is: the balance view makes them too.
          ...(fields['signoninit'] === 'true' && { appMode: isSignedOn(session) ? '3' : '1' }),
          // Where the phone has a dashboard of its own, it leads to the container.
          appVersionToggle: String(market.hosting.endsWith('_HYBRID')),
          ...exchangeKeys(session, fields['encryptedAESKey'] ?? '', {
            isE2EEapplicable: 'true',
            screenwiseEligibilty: '{}',
            whiteListUrls: '[]',
          }),
        }),
      },
    },
  },
  services: { 'session/keepAlive': keepAlive },
  forms: {
    'session/keepAlive': { '': keepAlive },
  },
  documents: {
    // The pages ask for it to see whether the network is up: only the status counts.
    '/QVRWEB/QVJ/common/images/connectivity.jpg': () =>
      new Response(null, { headers: { 'content-type': 'image/jpeg' } }),
    '/RUJQW/JZX/portal/LoadSimplePage.do': publicPage(
      'Scripting is off',
      'Please allow scripts for this site and open the app again.',
    ),
    '/jqw/footer/privacy.htm': publicPage(
      'Privacy',
      'The app keeps cookies for your session and your language. They are not shared.',
    ),
  },
};
