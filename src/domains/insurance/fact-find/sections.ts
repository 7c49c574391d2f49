/** What the customer is asked, section by section: in the app's own words, with the answers that the bank offers. */
import type { Reply } from '#bank/calls';
import { today } from '#base/days';
import { listedOrNone } from '#base/told';
import { choice, questionsIn } from '#business/question-words';
import type { ChatQuestion } from '#business/questions';
import type { LumoraRules } from '#core/stores/global-config';
import type { Section } from './facts';
import type { FactFindTexts } from './texts';

/**
 * Declaration merging adds the property to the LumoraRules that the global configuration already
 * has. It is optional, so a configuration that lacks it still fits, and sectionsOf then goes by an
 * empty set of rules.
 */
declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** A rule that is on switches its question off. */
    readonly factFindLumoraRule?: {
      /**
       * True takes selectedProfLanguageDesc out of the personal section; false or missing leaves
       * it in.
       */
      readonly isWrittenLanguage?: boolean;
      /**
       * Does the same for selectedConvLanguageDesc, independently of the written language.
       */
      readonly isSpokenLanguage?: boolean;
    };
  }
}

export type Told = Reply<'insuranceFactFind/retrieve'>;
/**
 * Borrowed from the relation list, but the lists passed to offered, one, where and needs must all
 * fit this one shape.
 */
type Options = Told['relation'];

/** The name of an option by which the bank keeps the answer. */
type Known = 'title' | 'value' | 'apiCode';

interface Setting {
  readonly texts: FactFindTexts;
  readonly currency: string;
  readonly rules: LumoraRules['factFindLumoraRule'];
}

/** The answer that goes with no other of its list. */
export const none = 'none';

/** Anything, in whatever script. */
const words = '\\S';

/**
 * Compared with the lower-cased title of a status, so entries here must be in lower case. The
 * whole title has to match: "Retired" counts as no work, "Semi-retired" does not.
 */
const noWork: readonly string[] = ['homemaker', 'retired', 'student', 'unemployed'];

/**
 * Splits an option into what is kept (value), what is shown (name) and what the code tests (sign).
 * With { title: 'Yes', value: 'Y', apiCode: '01' } and by = 'apiCode' this gives value '01', name
 * 'Yes' and sign 'Y'. An option without the wanted property is kept by its title, and one without
 * a value is also tested by its title.
 */
const offered = (options: Options, by: Known) =>
  listedOrNone('title', options).map((option) => ({
    value: option[by] ?? option.title,
    name: option.title,
    sign: option.value ?? option.title,
  }));

type Offered = ReturnType<typeof offered>[number];

/**
 * Looks at the first letter only, in either case, so 'Y' and 'yes' both pass and 'N' does not. It
 * tests the sign, because the value may be a code that says nothing of yes or no.
 */
const isYes = ({ sign }: Offered) => /^y/i.test(sign);

/** Where the bank offers no answers, nobody can be asked; nor of what would follow from them. */
const answerable = (fields: readonly ChatQuestion[]) =>
  fields.filter(({ options, askedWhen = {} }) =>
    [...Object.values(askedWhen), ...(options ? [options] : [])].every(({ length }) => length > 0),
  );

/** In the order in which they are asked. */
export function sectionsOf(told: Told, { texts, currency, rules = {} }: Setting): readonly Section[] {
  const { Questions, FactfindLandingLables: titles } = texts;
  const { several, line, amount } = questionsIn(texts, currency);
  // Limits the helpers below to ids that have a text under Questions, so a mistyped id fails to
  // compile.
  type Field = keyof typeof Questions;

  // A question's `by` must be the same as in the `where` calls that refer to it: askedWhen holds
  // option values, and a title would not match where a code is kept. For example, { title: 'Other
  // studies', value: 'Others' } is picked by its sign 'Others', but selectedEducationDesc is kept
  // by title, so askedWhen gets 'Other studies'.
  const one = (fieldId: Field, options: Options, by: Known, more?: Partial<ChatQuestion>) =>
    choice(fieldId, Questions[fieldId], { options: offered(options, by), ...more });
  const typed = (fieldId: Field, regex: string, more?: Partial<ChatQuestion>) =>
    line(fieldId, Questions[fieldId], regex, more);
  /** Nothing is an answer, too: his employer may pay the premiums. */
  const money = (fieldId: Field) => amount(fieldId, Questions[fieldId], { disableZeroValue: false });
  /** Where one of these is the answer. */
  const where = (fieldId: Field, options: Options, by: Known, isWanted: (option: Offered) => boolean) => ({
    [fieldId]: offered(options, by)
      .filter(isWanted)
      .map(({ value }) => value),
  });
  // The extra answer `none` is added only when the bank offers at least one need. Added to an
  // empty list it would leave one option, and answerable would then keep a question whose sole
  // answer is none.
  const needs = (fieldId: Field, options: Options) => {
    const answers = offered(options, 'apiCode');
    return several(fieldId, Questions[fieldId], {
      options: answers.length > 0 ? [...answers, { value: none, name: texts.Txt_None }] : [],
      alone: none,
    });
  };
  // The wording of the language questions lies outside Questions, so the id is a plain string that
  // the compiler doesn't check. It must be spelled as in isSwitchedOff, or the rule for it has no
  // effect.
  const language = (fieldId: string, ask: string, label: string) =>
    choice(fieldId, { ask, label }, { options: offered(told.INS_LANG_PROFICIENCY, 'title') });

  // Three cases follow from this list. If it is empty, atWork is false, spreading it adds nothing,
  // and the questions about work carry no condition. If some statuses mean work, those questions
  // depend on them. If all are in noWork, askedWhen holds an empty list and answerable drops the
  // questions.
  const { employmentStatus = [] } = told.employment ?? {};
  /** Of whom the bank doesn't ask whether he works, it may still want to know what he does. */
  const atWork = employmentStatus.length > 0 && {
    askedWhen: where(
      'employmentStatus',
      employmentStatus,
      'apiCode',
      (status) => !noWork.includes(status.name.toLowerCase()),
    ),
  };

  // Keyed by fieldId. An id that isn't listed gives undefined, which counts as not switched off.
  // The first two come from the configuration, the other three from the bank's reply.
  const isSwitchedOff: Readonly<Record<string, boolean | undefined>> = {
    selectedProfLanguageDesc: rules.isWrittenLanguage,
    selectedConvLanguageDesc: rules.isSpokenLanguage,
    employmentdetails: told.employerNameSubcatDisable,
    selectedOccupationDesc: told.occupationSubcatDisable,
    selectedBizNatureDesc: told.businessNatureSubcatDisable,
  };

  // Built in full first and thinned out below. The fields of a list must pass through answerable
  // here, since the last step filters only a section's own fields. The latest birthday is the day
  // on which sectionsOf runs. PolicyDetailsSubcatDisable removes the list of policies but not the
  // question whether there are any.
  const sections: readonly Section[] = [
    {
      name: 'personal',
      title: titles.lbl_PersonalInfoExpand,
      fields: [
        one('selectedTitleDesc', told.INS_NEEDS_SALUTATION, 'title'),
        one('selectedMaritialStatusDesc', told.CUST_MARITAL_STATUS, 'title'),
        one('selectedEducationDesc', told.INS_EDUCATION_STATUS, 'title'),
        typed('educationInput', words, {
          askedWhen: where(
            'selectedEducationDesc',
            told.INS_EDUCATION_STATUS,
            'title',
            ({ sign }) => sign === 'Others',
          ),
        }),
        language('selectedProfLanguageDesc', texts.proficientLanguageHeader, texts.Lbl_WrittenLanguage),
        language('selectedConvLanguageDesc', texts.convarsantLanguageHeader, texts.Lbl_SpokenLanguage),
        one('selectedSmokerDesc', told.INS_NEEDS_SMOKER, 'title'),
      ],
    },
    {
      name: 'dependants',
      title: texts.Hdr_Dependants,
      fields: [one('dependentList', told.dependentList, 'apiCode')],
      list: {
        askedWhen: where('dependentList', told.dependentList, 'apiCode', isYes),
        add: texts.Btn_AddDependant,
        nameFields: ['firstNameTextarea_value', 'lastNameTextarea_value'],
        fields: answerable([
          typed('firstNameTextarea_value', words),
          typed('lastNameTextarea_value', words),
          one('relationshipTextarea_value', told.relation, 'value'),
          typed('dateofbirthTextarea_value', '', {
            type: 'date',
            lastDay: today(),
            errorMsg: texts.Err_Birthday,
          }),
          one('genderTextarea_value', told.gender, 'value'),
          typed('yearsTextarea_value', '^\\d+$', { errorMsg: texts.Err_Years }),
        ]),
      },
    },
    {
      name: 'employment',
      title: texts.Hdr_Employment,
      fields: [
        one('employmentStatus', employmentStatus, 'apiCode'),
        typed('employmentdetails', words, { ...atWork }),
        one('selectedOccupationDesc', told.INS_OCCUPATION, 'title', {
          ...atWork,
          type: 'dropdown',
          mandatory: 'true',
          isSearched: true,
        }),
        one('selectedBizNatureDesc', told.INS_NATURE_OF_BUSINESS, 'title', {
          ...atWork,
          type: 'dropdown',
          mandatory: 'true',
        }),
      ],
    },
    {
      name: 'income',
      title: titles.lbl_IncomeExpenseExpand,
      fields: [
        money('monthlyIncomeAmount'),
        one('incomeAndExpenseUpdateIndicator', told.INS_INCOME_CHG_IND, 'apiCode'),
        typed('incomeAndExpenseUpdateText', words, {
          askedWhen: where('incomeAndExpenseUpdateIndicator', told.INS_INCOME_CHG_IND, 'apiCode', isYes),
        }),
      ],
    },
    {
      name: 'policies',
      title: titles.lbl_ExistionInsurence,
      fields: [one('otherPolicyList', told.otherPolicyList, 'apiCode')],
      list: told.PolicyDetailsSubcatDisable
        ? undefined
        : {
            askedWhen: where('otherPolicyList', told.otherPolicyList, 'apiCode', isYes),
            add: texts.factFindSummaryPageLabels.lbl_addPolicy,
            isOptional: true,
            nameFields: ['policytypedesc'],
            fields: answerable([
              one('policytypedesc', told.productTypeList, 'title'),
              one('insuredDesc', told.insuredList, 'title'),
              money('insuredSumValue'),
              one('premiummodeDesc', told.PremiumModeList, 'title'),
              money('premiumamountValue'),
              one('paiduptoDesc', told.paidUptoList, 'title'),
            ]),
          },
    },
    {
      name: 'needs',
      title: titles.lbl_InsuranceNeedsExpand,
      fields: [
        needs('wealthdistributionList', told.wealthdistributionList),
        needs('wealthaccumulationinsuranceList', told.wealthaccumulationinsuranceList),
        needs('protectioninsuranceList', told.protectioninsuranceList),
        money('insuredSum'),
      ],
    },
  ];
  // Fields go first and sections second, because a section can only be seen to be empty once its
  // fields are filtered. A dropped section takes its list along: if the bank offers no answers for
  // dependentList, no dependants can be added either.
  return sections
    .map((section) => ({
      ...section,
      fields: answerable(section.fields).filter(({ fieldId }) => !isSwitchedOff[fieldId]),
    }))
    .filter(({ fields }) => fields.length > 0);
}
