import { queryOptions, useQuery, useQueryClient } from "@tanstack/react-query";
import { type RefObject, useEffect, useRef, useState } from "react";
import { requestGetExclusive, requestPostQuery } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { fetchData } from "~/core/api/fetchData";
import { captchaError, maxLength, type ValidationError } from "~/core/fieldRules";
import { object, text } from "~/core/records/read";
import { waitAtMost } from "~/core/waitAtMost";
import { useIsPending } from "../useSiteMutation";

/** The form for forgotten passwords has a separate captcha; all other forms share one. */
const kinds = {
  forgotPassword: {
    picture: "captcha-image-forgotpw",
    check: "checkForgotPwCaptcha",
    field: "forgotPwCaptchaimg",
    mutations: ["recovery"],
  },
  form: {
    picture: "captcha-image-form",
    check: "checkFormCaptcha",
    field: "captcha",
    mutations: ["registration", "complaint"],
  },
} as const;

type Kind = (typeof kinds)[keyof typeof kinds];

// Images and checks are requested once, and removed from the cache when the form closes.
const cacheOptions = { staleTime: Number.POSITIVE_INFINITY, gcTime: 0 };

const pictureQuery = (kind: Kind, round: number) =>
  queryOptions({
    ...cacheOptions,
    queryKey: ["captcha", kind.picture, round],
    queryFn: () =>
      fetchData(
        kind.picture,
        (data) => {
          const picture = text(data);
          return picture?.startsWith("data:image/") ? picture : undefined;
        },
        requestGetExclusive,
      ),
  });

/**
 * The back office returns `false` for a wrong code, and an object for an expired captcha. Any other response, such as
 * an HTTP error, counts as valid, because the back office checks the code again when the form is sent.
 */
const checkCaptcha = async (kind: Kind, typed: string): Promise<"wrong" | "expired" | "fine"> => {
  const { status, body } = await requestPostQuery(kind.check, { json: { [kind.field]: typed } });
  if (body === false || body === "false") return "wrong";
  return isSuccessStatus(status) && object(body) ? "expired" : "fine";
};

export const useCaptcha = (kindName: keyof typeof kinds) => {
  const kind = kinds[kindName];
  const client = useQueryClient();
  const [round, setRound] = useState(0);
  const [typed, setTyped] = useState("");
  const [submitError, setSubmitError] = useState<ValidationError>();
  const inputRef: RefObject<HTMLInputElement | null> = useRef(null);
  const picture = useQuery({ ...pictureQuery(kind, round), enabled: !useIsPending(...kind.mutations) });

  const changeText = (text: string) => {
    setTyped(text);
    setSubmitError(undefined);
  };

  // Clears the code when the form is hidden, because the player finds another image when they return.
  useEffect(
    () => () => {
      setTyped("");
      setSubmitError(undefined);
    },
    [],
  );

  /**
   * Loads another image and clears the field. Call this after each submission, because a submission uses up the
   * captcha.
   */
  const renew = () => {
    setRound((last) => last + 1);
    changeText("");
  };

  const checkQuery = queryOptions({
    ...cacheOptions,
    queryKey: ["captcha check", kind.check, round, picture.dataUpdatedAt, typed],
    // No retries. A request that aborts this check, such as a registration, uses up the captcha, so a retry would fail.
    retry: false,
    queryFn: async () => {
      const verdict = await checkCaptcha(kind, typed);
      if (verdict === "expired") renew();
      return verdict;
    },
  });
  const complete = typed.length === maxLength.captcha;
  const check = useQuery({ ...checkQuery, enabled: complete && picture.isSuccess });

  const checkCode = async (): Promise<ValidationError | undefined> => {
    const error = captchaError(typed);
    if (error) return error;
    const verdict = await waitAtMost(5_000, client.fetchQuery(checkQuery)).catch(() => undefined);
    // Loads a new image. The code may be correct, but the back office rejects every code if the session that created
    // the image has ended.
    if (verdict === "wrong") renew();
    return verdict === "wrong" || verdict === "expired" ? "CaptchaValidToast" : undefined;
  };

  /** Validates the code before the form is sent. If the request fails or times out, the code counts as valid. */
  const validate = async () => {
    const error = await checkCode();
    setSubmitError(error);
    return error;
  };

  const error = submitError ?? (check.data === "wrong" ? "CaptchaValidToast" : undefined);
  return { text: typed, changeText, picture, error, renew, validate, inputRef };
};

export type Captcha = ReturnType<typeof useCaptcha>;
