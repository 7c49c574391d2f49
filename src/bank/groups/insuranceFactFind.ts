import { amount, flag, id, loose, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** What can be chosen. `apiCode` is the bank's own name for it, and `value` tells some from the others: "Y", "Others". */
const options = [{ title: id, value: text, apiCode: text, selected: loose }];

/** Of a list, what the customer has chosen. */
const chosen = maybe([{ apiCode: text }]);

/** What he has told in other ways than by choosing from a list. A choice among these stands by its title. */
const told = {
  profilInitDetailData: {
    selectedTitleDesc: maybe(text),
    selectedMaritialStatusDesc: maybe(text),
    selectedEducationDesc: maybe(text),
    selectedProfLanguageDesc: maybe(text),
    selectedConvLanguageDesc: maybe(text),
    selectedSmokerDesc: maybe(text),
    selectedOccupationDesc: maybe(text),
    selectedBizNatureDesc: maybe(text),
    /** That it is all true. Only who has ticked it submits anything. */
    disclaimerCheckbox: { checked: flag },
  },
  /** Of an education that is not on the list. */
  educationInput: { textarea_value: maybe(text) },
  dependentDynamicList: [
    {
      firstNameTextarea_value: maybe(text),
      lastNameTextarea_value: maybe(text),
      relationshipTextarea_value: maybe(text),
      dateofbirthTextarea_value: maybe(text),
      genderTextarea_value: maybe(text),
      /** For so long they need his money. */
      yearsTextarea_value: maybe(text),
    },
  ],
  incomeAndExpenses: {
    monthlyIncomeAmount: maybe(amount),
    /** The `apiCode` of his answer whether they are going to change, in capitals or not. */
    incomeAndExpenseUpdateIndicator: maybe(text),
    incomeAndExpenseUpdateText: maybe(text),
  },
  /** Those of other insurers, too. */
  policiesDynamicData: [
    {
      policytypedesc: maybe(text),
      insuredDesc: maybe(text),
      insuredSumValue: maybe(amount),
      premiummodeDesc: maybe(text),
      premiumamountValue: maybe(amount),
      paiduptoDesc: maybe(text),
    },
  ],
  insurance: { insuranceLabel: { first: { insuredSum: { value: maybe(amount) } } } },
};

const employer = { textarea_value: maybe(text) };

/** The facts on which an analysis of the customer's insurance needs rests. */
export const insuranceFactFind = {
  /** Behind the proof of "Interdiction/MassChat": what there is to choose from, and what the bank knows already. */
  'insuranceFactFind/retrieve': {
    reply: {
      INS_NEEDS_SALUTATION: options,
      CUST_MARITAL_STATUS: options,
      INS_EDUCATION_STATUS: options,
      /** Which he reads, and which he speaks. */
      INS_LANG_PROFICIENCY: options,
      INS_NEEDS_SMOKER: options,
      INS_OCCUPATION: options,
      INS_NATURE_OF_BUSINESS: options,
      INS_INCOME_CHG_IND: options,
      /** Whether somebody depends on him. */
      dependentList: options,
      relation: options,
      gender: options,
      employment: { employmentStatus: options, employmentdetails: employer },
      /** Whether he is insured already. */
      otherPolicyList: options,
      productTypeList: options,
      insuredList: options,
      PremiumModeList: options,
      paidUptoList: options,
      wealthdistributionList: options,
      wealthaccumulationinsuranceList: options,
      protectioninsuranceList: options,
      /** Set for what is not asked: for whom he works, as what, and in which business. */
      employerNameSubcatDisable: flag,
      occupationSubcatDisable: flag,
      businessNatureSubcatDisable: flag,
      /** Set where customers who are insured needn't name their policies. */
      PolicyDetailsSubcatDisable: flag,
      ...told,
      /** When he has submitted them last. Missing: never. */
      confirmedOn: text,
    },
  },

  /** Takes the facts as they are now, whole. */
  'insuranceFactFind/submit': {
    body: {
      ...told,
      employment: { employmentStatus: chosen, employmentdetails: employer },
      dependentList: chosen,
      otherPolicyList: chosen,
      wealthdistributionList: chosen,
      wealthaccumulationinsuranceList: chosen,
      protectioninsuranceList: chosen,
    },
  },
} as const satisfies ServiceRows;
