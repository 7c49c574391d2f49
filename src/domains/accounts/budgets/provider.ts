/*
 * Holds a monthly budget while the customer edits it, and tells the pages what to show and which
 * buttons to enable. It starts with begin, which loads the planning that names, currency and
 * formatting depend on. Typed text is kept beside the amount read from it, and the amount is
 * missing while the text is unusable. Categories are changed in this state alone until save sends
 * total and categories together.
 */
import { inject } from '@angular/core';
import Big from 'big.js';
import { currencyDecimals, type Decimal, isPositive } from '#base/money';
import { fillIn } from '#base/text';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import {
  allocated,
  type Budget,
  Budgets,
  type Category,
  type CategoryBudget,
  covers,
  leftFor,
  type Planning,
  withCategory,
} from './budgets';
import { text } from './texts';

/**
 * typedTotal goes with total, and typed with amount. The text stays as the customer left it, while
 * the buttons test the amount.
 */
interface Plan {
  /**
   * Missing until begin has loaded it. Views that format money need it for the currency.
   */
  readonly planning?: Planning;
  readonly typedTotal?: string;
  /** What is typed, while it is an amount. */
  readonly total?: Decimal;
  /**
   * Replaced by a new list on each change, not altered in place.
   */
  readonly categories: readonly CategoryBudget[];
  /** The category whose amount the customer chooses. */
  readonly selectedCategory?: Category;
  readonly typed?: string;
  /** What is typed, while so much is left. */
  readonly amount?: Decimal;
  /** As the bank has it, whatever is typed meanwhile. */
  readonly saved?: Budget;
}

/** The customer's monthly budget, and how he divides it. */
export class PfmFdm extends LumoraProviderBase {
  private readonly budgets = inject(Budgets);
  private readonly text = this.texts(text);
  private readonly plan = this.pageRoad((): Plan => ({ categories: [] }));

  hasCategory = () => this.plan.has('selectedCategory');
  hasAmount = () => this.plan.has('amount');
  isSaved = () => this.plan.has('saved');

  begin() {
    return this.load(this.budgets.planning(), {
      ok: (planning) => {
        // Who has saved no budget yet starts without a total and with no categories.
        const { total, categories = [] } = planning.budget ?? {};
        this.plan.begin({ planning, total, typedTotal: total && this.typed(total, planning), categories });
        return 'begun';
      },
    });
  }

  // The month

  totalField = () =>
    this.plan.live(({ planning, typedTotal, total, categories }) => {
      if (!planning) return undefined;
      const { currencyCode, availableBalance } = planning;
      // The total may equal what is divided, but not fall below it: with 199.3 divided, 199.3 is
      // enough and 199 is an error that names 199.3.
      const isTooLittle = total !== undefined && !covers(total, allocated(categories));
      return fieldView({
        value: typedTotal,
        currency: currencyCode,
        hint: availableBalance && `${this.text.txt_availableBal} ${this.money(availableBalance)}`,
        error: isTooLittle
          ? fillIn(this.text.Err_Total, { amount: this.money(allocated(categories)) })
          : this.zeroError(typedTotal),
      });
    });

  /**
   * Text that gives no positive amount clears the total, which disables both adding and saving
   * until it is corrected.
   */
  enterTotal({ payload: typedTotal }: Tap<string>): void {
    this.plan.set({ typedTotal, total: this.read(typedTotal) });
  }

  getCategoryBudgetList = () =>
    this.plan.live(({ categories }) =>
      categories.map(({ catId, catBudget }) => {
        // A budget may name a category that the planning doesn't list. Its id then stands in for
        // the name, so the row stays visible and can be tapped.
        const category = this.categoryWith(catId);
        return {
          title: category?.catName ?? catId,
          value: this.money(catBudget),
          imageIcon: category?.iconName,
          payload: catId,
        };
      }),
    );

  hasNoCategory = () => this.plan.live(({ categories }) => categories.length === 0);

  /** What is left of the total. */
  remaining = () =>
    this.plan.live(({ categories, total }) => {
      // leftFor stops at zero, so without the last test a total that is too small would show 0 as
      // remaining. The row is left out instead, and totalField shows the error.
      if (!total || categories.length === 0 || !covers(total, allocated(categories))) return [];
      return [
        { title: this.text.Lbl_Remaining, value: this.money(leftFor(undefined, { total, categories })) },
      ];
    });

  /** There are both money and categories left. */
  canAdd = () =>
    this.plan.live(
      ({ total, categories, planning }) =>
        total !== undefined &&
        new Big(leftFor(undefined, { total, categories })).gt(0) &&
        categories.length < (planning?.categories.length ?? 0),
    );

  /**
   * A total without any category can be saved as well, since 0 is allocated then.
   */
  canSave = () =>
    this.plan.live(({ total, categories }) => total !== undefined && covers(total, allocated(categories)));

  // A category

  /** One that is in the budget already can't be picked again. */
  getCatlist = () =>
    this.plan.state.planning?.categories.map((category) => {
      // Its amount is shown beside the name, and its being there disables the entry. Such a
      // category is edited from its row on the month page.
      const known = this.plan.state.categories.find(({ catId }) => catId === category.catId);
      return {
        title: category.catName,
        value: known && this.money(known.catBudget),
        isDisabled: known !== undefined,
        payload: category.catId,
      };
    });

  selectCategory({ payload: id }: Tap<string>): void {
    // Finds nothing for a new category. Text and amount are then both set to undefined, so nothing
    // remains of the category edited before.
    const amount = this.plan.state.categories.find(({ catId }) => catId === id)?.catBudget;
    const typed = amount && this.typed(amount, this.plan.need('planning'));
    this.plan.set({ selectedCategory: this.categoryWith(id), typed, amount });
  }

  categoryName = () => this.plan.need('selectedCategory').catName;

  amountField = () =>
    this.plan.live(({ planning, selectedCategory, typed = '', amount, total, categories }) => {
      if (!planning || !selectedCategory) return undefined;
      // Its own amount doesn't count against it: of 1000, with 300 for one category and 200 for
      // this one, up to 700 is left for it and not 500.
      const left = total && leftFor(selectedCategory.catId, { total, categories });
      const hint = left && fillIn(this.text.Txt_Left, { amount: this.money(left) });
      // An empty field is no error yet. Zero gets its own message, and an amount that is too high
      // repeats the hint as the error.
      return fieldView({
        value: typed,
        currency: planning.currencyCode,
        hint,
        error: typed === '' || amount ? undefined : (this.zeroError(typed) ?? hint),
      });
    });

  enterAmount({ payload: typed }: Tap<string>): void {
    const { total, categories } = this.plan.state;
    const amount = this.read(typed);
    const left = total && leftFor(this.plan.need('selectedCategory').catId, { total, categories });
    // Without a total nothing limits the amount. With nothing left the limit still holds, because
    // `left` is then the string '0', which is truthy.
    const fits = amount !== undefined && (!left || covers(left, amount));
    this.plan.set({ typed, amount: fits ? amount : undefined });
  }

  /**
   * Needs an amount that enterAmount has let through or selectCategory has taken from the budget;
   * hasAmount guards the button.
   */
  setAmount(): void {
    const { catId } = this.plan.need('selectedCategory');
    const changed = { catId, catBudget: this.plan.need('amount') };
    this.plan.set({ categories: withCategory(this.plan.state.categories, changed) });
  }

  isInBudget = () =>
    this.plan.live(({ categories, selectedCategory }) =>
      categories.some(({ catId }) => catId === selectedCategory?.catId),
    );

  deletePfmCategory(): void {
    const { catId: removed } = this.plan.need('selectedCategory');
    this.plan.set({ categories: this.plan.state.categories.filter(({ catId }) => catId !== removed) });
  }

  // The end

  save() {
    // This one object is both sent and kept as `saved`, so the summary shows what was sent even if
    // the plan changes meanwhile.
    const budget = { total: this.plan.need('total'), categories: this.plan.state.categories };
    return this.send(this.budgets.save(budget), {
      whereToLook: { text: this.text.Txt_WhereToLook },
      ok: () => {
        // Opens the way to the result page, whose entry tests isSaved.
        this.plan.set({ saved: budget });
        return 'saved';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  summary = () => {
    const { total, categories } = this.plan.need('saved');
    return [
      { title: this.text.Lbl_Total, value: this.money(total) },
      ...categories.map(({ catId, catBudget }) => ({
        title: this.categoryWith(catId)?.catName ?? catId,
        value: this.money(catBudget),
      })),
    ];
  };

  private categoryWith(id: string): Category | undefined {
    return this.plan.state.planning?.categories.find(({ catId }) => catId === id);
  }

  /**
   * Missing or empty text gives no error, so an untouched field stays quiet.
   */
  private zeroError(typed: string | undefined): string | undefined {
    return typed && !this.read(typed) ? this.text.Err_Zero : undefined;
  }

  /**
   * Zero counts as no amount, so callers need only test for undefined.
   */
  private read(typed: string): Decimal | undefined {
    const amount = this.appUtils.readTyped(typed);
    return isPositive(amount) ? amount : undefined;
  }

  /**
   * Takes the planning as a parameter because begin calls it before the planning is in the state.
   */
  private typed(amount: Decimal, { currencyCode }: Planning): string {
    return this.appUtils.formatAmount(amount, currencyDecimals(currencyCode));
  }

  private money(amount: Decimal): string {
    return this.appUtils.formatCurrencyHelper(this.plan.need('planning').currencyCode, amount);
  }
}
