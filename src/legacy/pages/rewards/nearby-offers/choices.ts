/**
 * What the phone's customer has chosen for offers near him. It is this phone that follows him, so his choices outlast
 * the session, and the phone reads them here.
 */
import { local } from '#base/storage';
import { KT } from '#legacy/record/record';
import { KTLLogger } from '#legacy/runtime/log/log';

/** "false" only once he has switched them off. */
export const lboEnabled = (): string | null => local.getItem('lboEnabled');

export const setLboEnabled = (isOn: boolean): void => local.setItem('lboEnabled', String(isOn));

type Categories = ReturnType<typeof KT.getLBOCategoryRules>;

const key = 'enrolledLBOCategories';

/** The market's categories, each with his choice where he has made one. */
export function getLBOMergedRulesObjects(): Categories {
  const rules = KT.getLBOCategoryRules();
  try {
    const kept = local.getItem(key);
    if (kept === null) local.setItem(key, JSON.stringify(rules));
    const choices = JSON.parse(kept ?? '{}') as Partial<Categories>;
    return Object.fromEntries(
      Object.entries(rules).map(([name, rule]) => [
        name,
        { ...rule, ...(Object.hasOwn(choices, name) && choices[name]) },
      ]),
    );
  } catch (error) {
    KTLLogger.log(error);
    return rules;
  }
}

export function chooseCategory(name: string, isWanted: boolean): void {
  const choices = { ...getLBOMergedRulesObjects(), [name]: { selection: String(isWanted) } };
  local.setItem(key, JSON.stringify(choices));
}
