/*
 * Lays out the page that introduces the customer's manager and the sheet for when there is none to
 * show. Both take their words from managerText, their data and actions from the RMIntro provider,
 * and what analytics hear from LoungeTags.
 */
import {
  button,
  close,
  details,
  errorSheet,
  heading,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  section,
  tagged,
  tell,
  toScreen,
  way,
} from '#lumora/builders';
import { managerText as text } from '../texts';

const manager = provider('RMIntro');
const tags = provider('LoungeTags');

/**
 * The provider must have found the manager before this opens, as the page itself doesn't load him.
 * Whoever arrives without one is sent to the lounge's home. Whatsapp is offered only where the
 * manager has a mobile number, since that number is what it opens with.
 */
export const introduction = page({
  title: text.Hdr_Manager,
  tag: tags.getRMIntroOnLoad,
  entry: onlyIf(manager.isKnown, open('lvq-pg-lounge-home')),
  blocks: [
    section({}, [heading(manager.getRMName), paragraph(text.Txt_Manager), details(manager.getRMDetails)]),
    section({}, [
      way(text.Btn_Message, tagged(tags.getLiveChatSiteCatalyst, toScreen('CHATTERMS')), { icon: 'c-chat' }),
      way(text.Btn_Whatsapp, tagged(tags.getRMConnectWhatsappSitecatalyst, tell(manager.openWhatsapp)), {
        icon: 'c-mobile',
        when: manager.hasMobile,
      }),
    ]),
  ],
  footer: [
    button(text.Btn_SaveContact, tagged(tags.getRMIntroSaveContactCard, tell(manager.RMIntroSaveContact))),
    button(text.Btn_Appointment, tagged(tags.getScheduleAppointmentSiteCatalyst, toScreen('RMAPPOINTMENT')), {
      look: 'secondary',
    }),
  ],
});

export const failed = errorSheet({
  title: text.Txt_RMIntro_ErrorDesc1,
  message: manager.getRMErrorMsg,
  tag: tags.getRMIntroErrorSiteCatalyst,
  done: [text.Btn_RMIntro_Status, close()],
  also: [text.Btn_Hotline, toScreen('GETINTOUCH')],
});
