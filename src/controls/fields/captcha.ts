import { queryOptions, useQuery, useQueryClient } from "@tanstack/react-query";
import { type RefObject, useEffect, useRef, useState } from "react";
import { requestGetExclusive, requestPostQuery } from "~/core/api/client";
import { isSuccessStatus } from "~/core/api/errors";
import { fetchData } from "~/core/api/fetchData";
import { captchaFault, type Fault, maxLength } from "~/core/fieldRules";
import { object, text } from "~/core/records/read";
import { waitAtMost } from "~/core/waitAtMost";
import { useIsPending } from "../useSiteMutation";

/** The form of a forgotten password has a captcha of its own; all others share one. */
const kinds = {
  forgotPassword: {
    picture: "captcha-image-forgotpw",
    check: "checkForgotPwCaptcha",
    field: "forgotPwCaptchaimg",
    sentWith: ["recovery"],
  },
  form: {
    picture: "captcha-image-form",
    check: "checkFormCaptcha",
    field: "captcha",
    sentWith: ["registration", "complaint"],
  },
} as const;

type Kind = (typeof kinds)[keyof typeof kinds];

// Picture and check are asked for once, and forgotten with their form.
const lasting = { staleTime: Number.POSITIVE_INFINITY, gcTime: 0 };

const pictureQuery = (kind: Kind, round: number) =>
  queryOptions({
    ...lasting,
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

/** An answer that tells nothing holds nobody up: the site checks again when the form is sent. */
const verdictOf = async (kind: Kind, typed: string): Promise<"wrong" | "expired" | "fine"> => {
  const { status, body } = await requestPostQuery(kind.check, { json: { [kind.field]: typed } });
  if (body === false || body === "false") return "wrong";
  return isSuccessStatus(status) && object(body) ? "expired" : "fine";
};

/** Text, picture and check of one captcha. The form that shows it owns it. */
export const useCaptcha = (of: keyof typeof kinds) => {
  const kind = kinds[of];
  const client = useQueryClient();
  const [round, setRound] = useState(0);
  const [typed, setTyped] = useState("");
  const [found, setFound] = useState<Fault>();
  const inputRef: RefObject<HTMLInputElement | null> = useRef(null);
  const picture = useQuery({ ...pictureQuery(kind, round), enabled: !useIsPending(...kind.sentWith) });

  const type = (text: string) => {
    setTyped(text);
    setFound(undefined);
  };

  // A code that was typed goes with the form: whoever comes back finds another picture.
  useEffect(
    () => () => {
      setTyped("");
      setFound(undefined);
    },
    [],
  );

  /** Another picture, and an empty field: each submission uses the captcha up. */
  const renew = () => {
    setRound((last) => last + 1);
    type("");
  };

  const checkQuery = queryOptions({
    ...lasting,
    queryKey: ["captcha check", kind.check, round, picture.dataUpdatedAt, typed],
    // What breaks it off, such as a registration, ends the captcha: asked again, the right code would be wrong.
    retry: false,
    queryFn: async () => {
      const verdict = await verdictOf(kind, typed);
      if (verdict === "expired") renew();
      return verdict;
    },
  });
  const complete = typed.length === maxLength.captcha;
  const check = useQuery({ ...checkQuery, enabled: complete && picture.isSuccess });

  const judge = async (): Promise<Fault | undefined> => {
    const fault = captchaFault(typed);
    if (fault) return fault;
    const verdict = await waitAtMost(5_000, client.fetchQuery(checkQuery)).catch(() => undefined);
    // Once the session that drew the picture is over, the right code is wrong, too: only another picture helps.
    if (verdict === "wrong") renew();
    return verdict === "wrong" || verdict === "expired" ? "CaptchaValidToast" : undefined;
  };

  /** Before sending: waits for a check under way. One that fails doesn't hold the player up. */
  const findFault = async () => {
    const fault = await judge();
    setFound(fault);
    return fault;
  };

  const fault = found ?? (check.data === "wrong" ? "CaptchaValidToast" : undefined);
  return { text: typed, type, picture, fault, renew, findFault, inputRef };
};

export type Captcha = ReturnType<typeof useCaptcha>;
