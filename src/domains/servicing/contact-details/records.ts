/** How the customer can be reached, as the bank holds it. */

/** The kinds of address. The one in English has another name at the bank. */
export const DemoAddressKind = {
  residential: 'residential',
  work: 'work',
  register: 'register',
  legal: 'legal',
  english: 'emergency',
  mailing: 'mailing',
} as const;

export type AddressKind = (typeof DemoAddressKind)[keyof typeof DemoAddressKind];

/** By the names under which they are stored. What is empty isn't there. */
export interface Address {
  readonly addressline1?: string;
  readonly addressline2?: string;
  readonly addressline3?: string;
  readonly addressline4?: string;
  readonly room?: string;
  readonly floorNumber?: string;
  readonly unitNumber?: string;
  readonly blockNumber?: string;
  readonly houseNumber?: string;
  readonly alleyName?: string;
  readonly lane?: string;
  readonly streetName?: string;
  readonly town?: string;
  readonly state?: string;
  readonly provinceCode?: string;
  readonly postalCode?: string;
  readonly countryName?: string;
  /** Of its place in the state's classifier. */
  readonly kladrCode?: string;
}

export type Addresses = Readonly<Partial<Record<AddressKind, Address>>>;

export const contactTypes = ['Mobile', 'Home', 'Office', 'Other'] as const;

export type ContactType = (typeof contactTypes)[number];

export interface PhoneNumber {
  /** Without the plus sign. */
  readonly phoneCountryCode?: string;
  readonly areaCode?: string;
  readonly phoneNumber?: string;
  readonly extension?: string;
}

export interface ContactNumber extends PhoneNumber {
  /** Of this one among the customer's: he may have two mobile numbers. */
  readonly contactId: string;
  readonly contactType: ContactType;
}

export type EmailKind = 'primary' | 'secondary';

/** What the customer can change. An e-mail address that he hasn't given is empty. */
export interface ContactDetails {
  readonly email: Readonly<Record<EmailKind, string>>;
  readonly contactNumber: readonly ContactNumber[];
  readonly addressDetails: Addresses;
  /** Which of the addresses gets the bank's letters. While the customer chooses, it can be none. */
  readonly mailTo?: AddressKind;
}

export interface ProfileDetails extends ContactDetails {
  readonly customerName: string;
  /** What the bank has to say about an address, as what else goes there. */
  readonly addressNotes?: Readonly<Partial<Record<AddressKind, string>>>;
  /** The bank has e-mail addresses of his, but doesn't say which. */
  readonly hasUntoldEmail?: boolean;
  /** The bank has an address of his, but doesn't say of what kind it is. */
  readonly hasUntoldAddress?: boolean;
  /** Only false forbids it. */
  readonly addressUpdateAllowedFlag?: boolean;
  readonly phoneNumberUpdateAllowedFlag?: boolean;
  /** A year has gone by since the customer last said that all this is right. */
  readonly isConfirmationDue?: boolean;
}

interface Email {
  /** "ALTERNATE": the secondary one. */
  readonly emailType?: string;
  readonly emailAddress?: string;
}

/** What the bank says of him. */
export interface ProfileReply extends Omit<ProfileDetails, 'customerName' | 'email'> {
  readonly customerParticulars: {
    readonly names: readonly {
      readonly nameType?: string;
      readonly firstName?: string;
      readonly lastName?: string;
    }[];
    readonly customerType?: string;
    readonly segment?: string;
  };
  readonly emails: readonly Email[];
}
