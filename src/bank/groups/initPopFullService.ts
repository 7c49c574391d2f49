import { amount, flag, id, maybe, number, text } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

/** How the service knows the customer. Of who has no account to pay from it says nothing. */
const membership = {
  /** "transactionHold" and "restrictiveHold" keep him from sending. */
  popHoldStatus: text,
  /** Of who has joined: where a code reaches him. */
  userPhonesList: [{ phoneId: text, phone: text }],
  popOtpDisclaimer: text,
  /** Of who has yet to join. */
  emailId: text,
  phone: text,
};

const letter = { MailSubject: text, MailMsg: text };

/** Money that was sent, or is about to be. */
const activity = {
  activityId: id,
  /** "scheduled": it is still to come. */
  activityType: text,
  recipientFirstLastName: text,
  amountToDisplay: amount,
  currency: text,
  /** Pays. */
  accountName: text,
  paymentInfo: { date: text, arrivesOn: text, deliveryType: text, phone: text },
  /** Of the type "account" it is the number of one, else an e-mail address. */
  deliveryTarget: { type: text, value: text },
  emailInfo: { emailId: text, ...letter },
  isEditable: flag,
};

const activities = { activities: [activity] };

const contactList = [
  {
    contactId: id,
    firstName: text,
    lastName: text,
    nickName: text,
    emailList: [{ emailKey: text, emailId: id }],
    accountList: [{ accountNumber: id, routingNumber: text, accountType: text }],
    isDeletable: flag,
  },
] as const;

const contacts = {
  /** What keeps him from sending, in the words of `popHoldStatus`. */
  popMoneyHoldStatus: text,
  /** Only the first entry counts. */
  activities: [{ contactList }],
};

const setUp = {
  accounts: [
    {
      ...profileAccount,
      /** "Y": what it pays can arrive on the next day. */
      nextDayFlag: text,
    },
  ],
  contactList,
  minLimit: amount,
  maxLimit: amount,
  phoneMaxLimit: number,
  /** The customer's own. */
  phone: text,
  deliveryTypes: [{ deliveryType: id, name: text, fee: amount, isNextDay: flag }],
  /** What others write. */
  emailMsgList: [{ MailId: id, ...letter }],
  /** For which a payment can be planned. */
  lastDay: text,
};

const review = {
  /** With a refusal: what the customer can do about it. */
  transID: text,
  errorPopUpHeader: text,
  ...activity,
  fee: amount,
  /** It takes the place of a planned payment. */
  isChange: flag,
};

const confirmed = {
  fields: { continueTransaction: maybe(text) },
  reply: { ...review, referenceNo: text },
} as const;

/** Money to people of whom an e-mail address is enough, in the legacy pages: five flow pages for one road. */
export const popMoney = {
  /** Whether the customer has joined, and whether he may send money. */
  'initPopFullService/ktro_common_noForm': { '': { reply: membership } },
  /** The customer joins. */
  'initPopFullService/ktro_popmoney_enroll': {
    enroll: { fields: { termsAccepted: flag }, reply: membership },
  },
  'initPopFullService/ktro_popmoney_activity': {
    /** What the customer has sent. */
    getPopPayments: { reply: activities },
    /** What he has planned to send. */
    getPopScheduledPayments: { reply: activities },
  },
  'initPopFullService/ktro_popmoney_editPayment': {
    /** Sends money elsewhere that nobody has collected yet. */
    editPopPayment: { fields: { activityId: text, emailId: text, phone: text }, reply: activities },
  },
  /** One planned payment. */
  'getPopScheduledFromDetails/ktro_popmoney_showScheduledDetails': {
    scheduledPopPaymentDetails: { fields: { activityId: text }, reply: activities },
  },

  /** Begins the proof that frees who is kept from sending. */
  'popVerifyOnHold/ktro_common_noForm': { '': {} },
  /** Has a code sent to one of his phones. Once he has given it, he may send again. */
  'popVerifyOnHold/ktro_popmoney_verifyHold': {
    generateOTPForHold: { fields: { phoneId: text }, reply: membership },
  },

  'popmoneyquick/ktro_common_noForm': {
    /** Changes the planned payment that the customer has looked at. */
    '': { reply: { ...setUp, edited: { ...activity, accountId: text, contactId: text, speed: text } } },
    /** What a payment can be like: from where, to whom, how fast and how much. */
    sendMoney: { reply: setUp },
  },
  /** Reviews the payment. Nothing is sent yet. */
  'popmoneyquick/ktro_popmoney_verify': {
    verify: {
      fields: {
        /** Of the planned payment that gives way. */
        activityId: maybe(text),
        /** That of a planned payment stays what it was. */
        accountId: maybe(text),
        toContactId: text,
        deliveryTargetType: text,
        deliveryTarget: text,
        amount,
        paymentDate: text,
        deliveryType: text,
        phone: maybe(text),
        MailSubject: maybe(text),
        MailMsg: maybe(text),
        /** Where the message goes, if the money doesn't go by e-mail. */
        emailId: maybe(text),
      },
      reply: review,
    },
  },
  'popmoneyquick/ktro_popmoney_confirm': {
    /** Sends the money, or plans it. */
    confirm: confirmed,
    /** Once more, with the customer's answer to what has stopped it. */
    error: confirmed,
  },

  /** The people to whom the customer sends money. */
  'popManageContacts/ktro_popmoney_manageContact': { manageContacts: { reply: contacts } },
  /** Adds somebody, or changes what is known of him. */
  'popManageContacts/ktro_popmoney_saveContact': {
    saveContact: {
      /** Of a contact whom the bank knows, an address or account that isn't named stays as it is. */
      fields: {
        contactId: maybe(text),
        firstName: text,
        lastName: text,
        nickName: text,
        emailId: maybe(text),
        secondEmailId: maybe(text),
        /** Of the addresses that give way to these. */
        emailKey: maybe(text),
        secondEmailKey: maybe(text),
        /** Number of the account that gives way. */
        formerAccountNumber: maybe(text),
        accountNumber: maybe(text),
        routingNumber: maybe(text),
        accountType: maybe(text),
      },
      reply: contacts,
    },
  },
  /** Removes somebody. The reply has those who are left. */
  'popManageContacts/ktro_popmoney_deleteContact': {
    deleteContact: { fields: { contactId: text }, reply: contacts },
  },
} as const satisfies FormRows;
